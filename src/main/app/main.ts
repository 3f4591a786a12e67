console.log('Orvella');
